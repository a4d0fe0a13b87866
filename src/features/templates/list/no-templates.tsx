import { useTranslation } from '@/i18n/use-translation';
import { FeatherIcon } from '@/ui/icons/feather-icon';
import { DeviceEmptyImage } from '@/ui/list/device-empty-image';
import { ListEmpty } from '@/ui/list/list-empty';
import { MainButton } from '@/ui/widgets/main-button';

interface NoTemplatesProps {
  isSearchEmpty: boolean;
  onAdd: () => void;
}

export function NoTemplates({ isSearchEmpty, onAdd }: NoTemplatesProps) {
  const { t } = useTranslation();
  return isSearchEmpty ? (
    <ListEmpty
      isEmpty
      centered
      message={t('template.list.searchEmpty')}
      icon={<FeatherIcon name="search" size="2xl" action="disabled" />}
    />
  ) : (
    <ListEmpty
      isEmpty
      centered
      message={t('template.list.createEmptyHint')}
      icon={<DeviceEmptyImage />}
      iconClassName="mb-4 h-auto w-auto"
    >
      <MainButton
        icon="add"
        label={t('common.buttons.add')}
        className="mt-6 min-h-12 min-w-40"
        onPress={onAdd}
      />
    </ListEmpty>
  );
}
