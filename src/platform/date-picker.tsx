import NativeDatePicker from 'react-native-date-picker';

export interface DatePickerProps {
  title: string;
  date: Date;
  minimumDate?: Date | null;
  maximumDate?: Date | null;
  theme: 'light' | 'dark';
  /** A language tag such as "zh-CN". */
  locale: string;
  confirmText: string;
  cancelText: string;
  onConfirm: (date: Date) => void;
  onCancel: () => void;
}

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
