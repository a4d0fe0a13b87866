import { memo, type ReactNode } from 'react';
import type { ColorValue } from 'react-native';
import type { TextKey } from '@/i18n/resources';
import { useTranslation } from '@/i18n/use-translation';
import { MyIcon } from '@/ui/icons/my-icon';
import { Box } from '@/ui/kit/box';
import { Spinner } from '@/ui/kit/spinner';
import { Text } from '@/ui/kit/text';
import type { ProgressStepStatus } from './progress-step';

interface ProgressStepItemProps {
  title: string;
  status: ProgressStepStatus;
  errorMessage?: string;
  /** Renders a line to the next step. */
  showConnector?: boolean;
  loadingColor?: ColorValue;
}

interface StatusLook {
  /** Accessible name of the indicator. */
  name: TextKey;
  title: string;
  indicator: (loadingColor?: ColorValue) => ReactNode;
}

const looks: Record<ProgressStepStatus, StatusLook> = {
  pending: {
    name: 'ota.status.waiting',
    title: 'text-typography-auxiliary',
    indicator: () => (
      <Box className="size-6 items-center justify-center rounded-full border border-outline-200 bg-background-400">
        <Box className="size-2 rounded-full bg-typography-auxiliary" />
      </Box>
    ),
  },
  loading: {
    name: 'common.messages.processing',
    title: 'text-typography-primary',
    indicator: (loadingColor) => <Spinner size={22} color={loadingColor} />,
  },
  completed: {
    name: 'common.status.success',
    title: 'text-success-normal',
    indicator: () => <MyIcon name="check-f" size="xl" action="success" />,
  },
  error: {
    name: 'common.status.failed',
    title: 'text-error-normal font-medium',
    indicator: () => <MyIcon name="close-circle-f" size="xl" action="error" />,
  },
};

export const ProgressStepItem = memo(function ProgressStepItem({
  title,
  status,
  errorMessage,
  showConnector = true,
  loadingColor,
}: ProgressStepItemProps) {
  const { t } = useTranslation();
  const look: StatusLook | undefined = looks[status];
  const error = status === 'error' ? errorMessage : undefined;
  return (
    <>
      <Box
        accessible
        aria-label={[title, look && t(look.name), error].filter(Boolean).join(', ')}
        aria-busy={status === 'loading'}
        className="flex-row gap-3"
      >
        <Box className="h-6 w-6 items-center justify-center">{look?.indicator(loadingColor)}</Box>
        <Box className="min-w-0 flex-1">
          <Text className={look?.title}>{title}</Text>
          {error ? (
            <Text size="md" numberOfLines={3} className="text-error-normal">
              {error}
            </Text>
          ) : null}
        </Box>
      </Box>
      {showConnector && <Box className="my-1 ml-[11px] h-6 w-0.5 bg-gray-400" />}
    </>
  );
});
