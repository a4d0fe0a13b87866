import { useTranslation } from '@/i18n/use-translation';
import { FeatherIcon } from '@/ui/icons/feather-icon';
import { DeviceEmptyImage } from '@/ui/list/device-empty-image';
import { ListEmpty } from '@/ui/list/list-empty';
import { ListLoadError } from '@/ui/list/list-load-error';
import { MainButton } from '@/ui/widgets/main-button';

/** Why there is no template to show. */
export type TemplateListEmptyReason = 'failed' | 'noMatch' | 'noTemplates';

interface TemplateListEmptyProps {
  /** Nothing while they are on their way. */
  reason?: TemplateListEmptyReason;
  errorMessage: string;
  onRetry: () => void;
  onAdd: () => void;
}

export function TemplateListEmpty({ reason, errorMessage, onRetry, onAdd }: TemplateListEmptyProps) {
  const { t } = useTranslation();
  if (reason === 'failed') return <ListLoadError message={errorMessage} onRetry={onRetry} />;
  if (reason === 'noMatch') {
    return (
      <ListEmpty
        isEmpty
        centered
        message={t('template.list.searchEmpty')}
        icon={<FeatherIcon name="search" size="2xl" action="disabled" />}
      />
    );
  }
  if (!reason) return null;
  return (
    <ListEmpty
      isEmpty
      centered
      message={t('template.list.createEmptyHint')}
      icon={<DeviceEmptyImage />}
      iconClassName="mb-4 h-auto w-auto"
    >
      <MainButton icon="add" label={t('common.buttons.add')} className="mt-6 h-12 min-w-40" onPress={onAdd} />
    </ListEmpty>
  );
}
