import type { ReactElement } from 'react';
import { FeatherIcon } from '../icons/feather-icon';
import { Box } from '../kit/box';
import { ListEmpty } from './list-empty';
import { RetryButton } from './retry-button';

interface ListLoadErrorProps {
  message: string;
  icon?: ReactElement;
  /** Undefined when a retry can't help. The retry button is then hidden. */
  onRetry?: () => unknown;
}

const cross = <FeatherIcon name="x-circle" size={40} action="error" />;

export const ListLoadError = ({ message, icon = cross, onRetry }: ListLoadErrorProps) => (
  <ListEmpty isEmpty centered message={message} icon={icon}>
    {onRetry && (
      <Box className="mt-6">
        <RetryButton onPress={onRetry} />
      </Box>
    )}
  </ListEmpty>
);
