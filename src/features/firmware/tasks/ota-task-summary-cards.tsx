import { formatOtaTaskTimestamp } from '@/domain/ota/format-ota-task-timestamp';
import type { OtaTask } from '@/domain/ota/ota-task';
import { getOtaTaskSummaryState } from '@/domain/ota/ota-task-state';
import { useTranslation } from '@/i18n/use-translation';
import { Box } from '@/ui/kit/box';
import { Text } from '@/ui/kit/text';
import { List } from '@/ui/list/list';
import { RetryButton } from '@/ui/list/retry-button';
import { toOtaTaskSummary } from '../data/ota-task-groups';
import { WholeValueRow } from '../whole-value-row';
import { CountChip } from './count-chip';
import { OtaTaskStateIcon } from './ota-task-state-icon';
import { getSingleTaskStateLabel } from './ota-task-texts';

interface OtaTaskSummaryCardsProps {
  task?: OtaTask;
  isTaskError: boolean;
  onRetry: () => void;
}

export function OtaTaskSummaryCards({ task, isTaskError, onRetry }: OtaTaskSummaryCardsProps) {
  const { t } = useTranslation();
  return (
    <Box className="gap-4 pt-2 pb-2">
      <Box className="items-center gap-3 rounded-2xl border border-outline-100 bg-background-500 px-4 py-6">
        {task && <Outcome task={task} />}
        {!task && isTaskError && (
          <>
            <Text className="text-center text-error-600">{t('ota.tasks.detail.loadError')}</Text>
            <RetryButton onPress={onRetry} />
          </>
        )}
        {!task && !isTaskError && <Text className="text-typography-auxiliary">—</Text>}
      </Box>
      <List>
        <WholeValueRow
          border
          label={t('ota.tasks.summary.initiatedAt')}
          value={formatOtaTaskTimestamp(task?.created_at)}
        />
        <WholeValueRow
          label={t('ota.tasks.summary.finishedAt')}
          value={formatOtaTaskTimestamp(task?.finished_at)}
        />
      </List>
    </Box>
  );
}

function Outcome({ task }: { task: OtaTask }) {
  const { t } = useTranslation();
  const state = getOtaTaskSummaryState(task);
  const { kind, successCount, failureCount } = toOtaTaskSummary(task);
  return (
    <>
      <OtaTaskStateIcon state={state} size={52} />
      <Text size="xl" className="text-center font-semibold">
        {getSingleTaskStateLabel(state, t)}
      </Text>
      {kind !== 'single' && (
        <Box className="flex-row flex-wrap justify-center gap-2">
          {successCount !== 0 && (
            <CountChip count={successCount} tone="success" label={t('ota.tasks.result.success')} />
          )}
          {failureCount !== 0 && (
            <CountChip count={failureCount} tone="error" label={t('ota.tasks.result.failed')} />
          )}
        </Box>
      )}
    </>
  );
}
