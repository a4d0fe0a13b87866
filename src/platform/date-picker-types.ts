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
