import type { ReactNode } from 'react';
import type { IconAction } from '../icons/create-vector-icon';
import { MyIcon } from '../icons/my-icon';
import type { MyIconName } from '../icons/my-icon-glyphs';
import { HStack } from '../kit/hstack';
import { Toast, ToastDescription, type ToastProps, ToastTitle } from '../kit/toast';
import { VStack } from '../kit/vstack';
import { Loading } from './loading';

export type ToastAction = 'success' | 'error' | 'warning' | 'info' | 'muted' | 'loading';

export type ToastCardProps = {
  id: string;
  title?: string;
  description?: string;
  action?: ToastAction;
  variant?: ToastProps['variant'];
  /** Replaces icon, title and description. */
  render?: (toast: { id: string }) => ReactNode;
};

type Sign = { name: MyIconName; action: IconAction };

const mutedSign: Sign = { name: 'info', action: 'normal' };

const signs: Partial<Record<ToastAction, Sign>> = {
  success: { name: 'check', action: 'success' },
  error: { name: 'close-circle', action: 'error' },
  warning: { name: 'warning', action: 'warning' },
  info: { name: 'info', action: 'primary' },
};

export function ToastCard({
  id,
  title,
  description,
  action = 'muted',
  variant = 'solid',
  render,
}: ToastCardProps) {
  if (render) {
    return (
      <Toast nativeID={`toast-${id}`} variant={variant}>
        {render({ id })}
      </Toast>
    );
  }
  return (
    <Toast
      nativeID={`toast-${id}`}
      variant={variant}
      // The content below the card must stay pressable.
      pointerEvents="none"
      className="max-w-[95%] items-center bg-background-500"
    >
      <HStack space="md" className="items-center">
        {action === 'loading' ? <Loading /> : <MyIcon size="lg" {...(signs[action] ?? mutedSign)} />}
        {(title || description) && (
          <VStack className="shrink">
            {title ? (
              <ToastTitle bold className="text-typography-primary">
                {title}
              </ToastTitle>
            ) : null}
            {description ? <ToastDescription>{description}</ToastDescription> : null}
          </VStack>
        )}
      </HStack>
    </Toast>
  );
}
