import { type ComponentProps, useContext } from 'react';
import { Pressable, ScrollView, View } from 'react-native';
import { useTranslation } from '@/i18n/use-translation';
import { useHaptic } from '../feedback/use-haptic';
import { MyIcon } from '../icons/my-icon';
import { cn, tv } from '../kit/tv';
import { ModalContext } from './modal-context';

export const ModalBackdrop = ({ className, ...props }: ComponentProps<typeof View>) => (
  <View {...props} className={cn('absolute inset-0 bg-gray-950', className)} />
);

const contentStyle = tv({
  base: 'w-full shrink overflow-hidden rounded-2xl border border-outline-100 bg-background-0 shadow-hard-5',
  variants: {
    size: { xs: 'max-w-[360px]', sm: 'max-w-[420px]', md: 'max-w-[510px]', lg: 'max-w-[640px]', full: '' },
    placement: { top: '', center: '', bottom: 'rounded-t-3xl rounded-b-none border-b-0' },
  },
});

export const ModalContent = ({ className, ...props }: ComponentProps<typeof View>) => (
  <View
    testID="modal-content"
    {...props}
    className={contentStyle({ ...useContext(ModalContext), class: className })}
  />
);

const headerStyle = tv({ base: 'flex-row items-center justify-between gap-2.5 p-4' });

export const ModalHeader = ({ className, ...props }: ComponentProps<typeof View>) => (
  <View testID="modal-header" {...props} className={headerStyle({ class: className })} />
);

const bodyStyle = tv({ base: 'shrink grow px-4' });

type ModalBodyProps = ComponentProps<typeof ScrollView> & { scrollable?: boolean };

export const ModalBody = ({ className, scrollable = true, ...props }: ModalBodyProps) =>
  scrollable ? (
    <ScrollView
      testID="modal-body"
      keyboardShouldPersistTaps="handled"
      {...props}
      className="shrink grow"
      contentContainerClassName={bodyStyle({ class: className })}
    />
  ) : (
    <View testID="modal-body" {...props} className={bodyStyle({ class: className })} />
  );

const footerStyle = tv({ base: 'mb-4 flex-row items-center gap-[13px] px-4 py-3' });

export const ModalFooter = ({ className, ...props }: ComponentProps<typeof View>) => (
  <View testID="modal-footer" {...props} className={footerStyle({ class: className })} />
);

export function ModalCloseButton({ className, ...props }: ComponentProps<typeof Pressable>) {
  const { t } = useTranslation();
  const { buttonPress } = useHaptic();
  return (
    <Pressable
      role="button"
      testID="modal-close-button"
      aria-label={t('common.buttons.close')}
      hitSlop={8}
      onPressIn={buttonPress}
      {...props}
      className={cn(
        'size-10 items-center justify-center rounded-xl bg-base-bg hover:bg-base-hover active:bg-base-hover',
        className,
      )}
    >
      <MyIcon name="close" size="lg" />
    </Pressable>
  );
}
