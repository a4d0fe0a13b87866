import { PageLoading } from '@/ui/feedback/page-loading';
import { MyIcon } from '@/ui/icons/my-icon';
import type { MyIconName } from '@/ui/icons/my-icon-glyphs';
import { ListLoadError } from '@/ui/list/list-load-error';

interface EventPageStateProps {
  /** A spinner takes the place of everything else. */
  loading?: boolean;
  message: string;
  icon?: MyIconName;
  /** Without it there is no button. */
  onRetry?: () => void;
}

/** What stands in place of events. */
export const EventPageState = ({ loading = false, icon = 'info-f', ...props }: EventPageStateProps) =>
  loading ? (
    <PageLoading />
  ) : (
    <ListLoadError {...props} icon={<MyIcon name={icon} size={56} action="disabled" />} />
  );
