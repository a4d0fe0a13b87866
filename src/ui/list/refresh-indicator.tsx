import type { ComponentProps } from 'react';
import { Platform } from 'react-native';
import { Loading } from '../feedback/loading';
import { Box } from '../kit/box';

interface RefreshIndicatorProps extends Pick<ComponentProps<typeof Loading>, 'size' | 'action' | 'duration'> {
  refreshing: boolean;
}

/** Spinner at the top of a list while it refreshes. */
export const RefreshIndicator = ({ refreshing, ...spinner }: RefreshIndicatorProps) =>
  refreshing ? (
    <Box className={Platform.OS === 'ios' ? '-mt-10 w-full items-center' : 'w-full items-center py-4'}>
      <Loading {...spinner} />
    </Box>
  ) : null;
