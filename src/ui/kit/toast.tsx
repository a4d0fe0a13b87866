import { type ComponentProps, createContext, useContext } from 'react';
import { Text as NativeText, View } from 'react-native';
import type { VariantProps } from 'tailwind-variants';
import { balancedLines, textFlags, textSizes } from './text-style';
import { ToastHostContext } from './toast-host';
import { tv } from './tv';
import { useAnnouncement } from './use-announcement';

type ToastAction = 'error' | 'warning' | 'success' | 'info' | 'muted';
type ToastVariant = 'solid' | 'outline';
type ToastLook = { action: ToastAction; variant: ToastVariant };

const ToastContext = createContext<ToastLook>({ action: 'muted', variant: 'solid' });
ToastContext.displayName = 'TOAST';

const toastStyle = tv({
  base: 'm-1 gap-1 rounded-xl border-outline-100 px-6 py-4 shadow-toast',
  variants: {
    action: {
      error: 'bg-error-600',
      warning: 'bg-warning-600',
      success: 'bg-success-600',
      info: 'bg-info-600',
      muted: 'bg-background-600',
    },
    variant: { solid: '', outline: 'border bg-background-0' },
  },
});

export type ToastProps = ComponentProps<typeof View> & Partial<ToastLook>;

export const Toast = ({ action = 'muted', variant = 'solid', className, ...props }: ToastProps) => (
  <ToastContext value={{ action, variant }}>
    <View {...props} className={toastStyle({ action, variant, class: className })} />
  </ToastContext>
);

const titleStyle = tv({
  base: 'text-left font-body font-medium text-typography-600 tracking-md',
  variants: {
    variant: { solid: '', outline: '' },
    action: { error: '', warning: '', success: '', info: '', muted: '' },
    size: textSizes,
    ...textFlags,
  },
  compoundVariants: [
    { variant: 'outline', action: 'error', class: 'text-error-800' },
    { variant: 'outline', action: 'warning', class: 'text-warning-800' },
    { variant: 'outline', action: 'success', class: 'text-success-800' },
    { variant: 'outline', action: 'info', class: 'text-info-800' },
    { variant: 'outline', action: 'muted', class: 'text-background-800' },
  ],
  defaultVariants: { size: 'md' },
});

type ToastTextVariants = Omit<VariantProps<typeof descriptionStyle>, 'variant'>;
export type ToastTextProps = ComponentProps<typeof NativeText> & ToastTextVariants;

export function ToastTitle({
  children,
  className,
  size,
  bold,
  underline,
  strikeThrough,
  ...props
}: ToastTextProps) {
  const look = useContext(ToastContext);
  useAnnouncement(children);
  const classes = titleStyle({ ...look, size, bold, underline, strikeThrough, class: className });
  return (
    <NativeText role="alert" aria-live="assertive" aria-atomic {...props} className={classes}>
      {children}
    </NativeText>
  );
}

const descriptionStyle = tv({
  base: ['text-left font-body font-normal tracking-sm', balancedLines],
  variants: {
    variant: { solid: 'text-typography-primary', outline: 'text-typography-900' },
    size: textSizes,
    ...textFlags,
  },
  defaultVariants: { size: 'md' },
});

export function ToastDescription({
  className,
  size,
  bold,
  underline,
  strikeThrough,
  ...props
}: ToastTextProps) {
  const { variant } = useContext(ToastContext);
  const classes = descriptionStyle({ variant, size, bold, underline, strikeThrough, class: className });
  return <NativeText textBreakStrategy="balanced" {...props} className={classes} />;
}

/** Low-level access to the toast host. Screens use the `useToast` of `ui/feedback` instead. */
export function useToast() {
  const host = useContext(ToastHostContext);
  if (!host) throw new Error('Toasts need the kit provider above them');
  return host;
}
