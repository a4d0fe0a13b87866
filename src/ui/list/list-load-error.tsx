import type { ReactElement } from 'react';
import { useTranslation } from '@/i18n/use-translation';
import { HapticButton } from '../feedback/haptic-button';
import { FeatherIcon } from '../icons/feather-icon';
import { MyIcon } from '../icons/my-icon';
import { ButtonText } from '../kit/button';
import { ListEmpty } from './list-empty';

interface ListLoadErrorProps {
  message: string;
  icon?: ReactElement;
  /** Without it there is no button: trying again would change nothing. */
  onRetry?: () => unknown;
}

const cross = <FeatherIcon name="x-circle" size={40} action="error" />;

/** Stands in place of what could not be loaded. */
export function ListLoadError({ message, icon = cross, onRetry }: ListLoadErrorProps) {
  const { t } = useTranslation();
  return (
    <ListEmpty isEmpty centered message={message} icon={icon}>
      {onRetry && (
        <HapticButton
          variant="outline"
          size="lg"
          className="mt-6 min-h-12 min-w-40"
          onPress={() => void onRetry()}
        >
          <MyIcon name="refresh" size="md" action="primary" />
          <ButtonText>{t('common.buttons.retry')}</ButtonText>
        </HapticButton>
      )}
    </ListEmpty>
  );
}
