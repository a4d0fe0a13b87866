import NativeDatePicker from 'react-native-date-picker';
import type { DatePickerProps } from './date-picker-types';

/** The picker also compares the time of day, which would exclude part of the first or last allowed day. */
const atTime = (date: Date | null | undefined, ...time: [number, number, number, number]) =>
  date ? new Date(new Date(date).setHours(...time)) : undefined;

/** Open while it is mounted. Mount only one at a time: two open pickers would receive each other's results. */
export const DatePicker = ({ minimumDate, maximumDate, ...props }: DatePickerProps) => (
  <NativeDatePicker
    {...props}
    modal
    open
    mode="date"
    minimumDate={atTime(minimumDate, 0, 0, 0, 0)}
    maximumDate={atTime(maximumDate, 23, 59, 59, 999)}
  />
);
