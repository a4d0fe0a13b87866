import NativeDatePicker from 'react-native-date-picker';
import type { DatePickerProps } from './date-picker-types';

/** The picker compares times as well, which would shut out the day of a bound. */
const atTime = (date: Date | null | undefined, ...time: [number, number, number, number]) =>
  date ? new Date(new Date(date).setHours(...time)) : undefined;

/** The phone's dialog for a day, open for as long as it is drawn. Two at once would take each other's answers. */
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
