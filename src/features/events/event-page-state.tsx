import { PageLoading } from '@/ui/feedback/page-loading';
import { MyIcon } from '@/ui/icons/my-icon';
import type { MyIconName } from '@/ui/icons/my-icon-glyphs';
import { ListLoadError } from '@/ui/list/list-load-error';

interface EventPageStateProps {
  /** Replaces everything else with a spinner. */
  loading?: boolean;
  message: string;
  icon?: MyIconName;
  /** Undefined for a state without a retry button. */
  onRetry?: () => void;
}

/** Placeholder while events are loading, can't be loaded or don't exist. */
export const EventPageState = ({ loading = false, icon = 'info-f', ...props }: EventPageStateProps) =>
  loading ? (
    <PageLoading />
  ) : (
    <ListLoadError {...props} icon={<MyIcon name={icon} size={56} action="disabled" />} />
  );
