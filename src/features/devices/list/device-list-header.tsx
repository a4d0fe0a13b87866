import { DEVICE_NAME_MAX_LENGTH } from '@/domain/validation/device-limits';
import { useTranslation } from '@/i18n/use-translation';
import { Box } from '@/ui/kit/box';
import { FilterButton } from '@/ui/search/filter-button';
import { ListSearchInput } from '@/ui/search/list-search-input';
import { HeaderButtonIcon } from '@/ui/widgets/header-button-icon';
import { PageTitle } from '@/ui/widgets/page-title';

interface DeviceListHeaderProps {
  title: string;
  searchKey: string;
  setSearchKey: (searchKey: string) => void;
  onFilter: () => void;
  /** Without it there is no add button. */
  onAdd?: () => void;
  filterActive?: boolean;
  disabled?: boolean;
  inputPlaceholder?: string;
  topInset?: number;
}

export function DeviceListHeader({
  title,
  searchKey,
  setSearchKey,
  onFilter,
  onAdd,
  filterActive = false,
  disabled = false,
  inputPlaceholder,
  topInset = 0,
}: DeviceListHeaderProps) {
  const { t } = useTranslation();
  return (
    <Box className="gap-2 px-4 pb-4" style={{ paddingTop: topInset + 8 }}>
      <Box className="h-10 flex-row items-center gap-4">
        <PageTitle maxLettersInLargeFont={13} className="flex-1 text-left">
          {title}
        </PageTitle>
        <FilterButton
          isActive={filterActive}
          aria-label={t('device.filter.title')}
          accessibilityState={{ disabled, selected: filterActive }}
          disabled={disabled}
          onPress={onFilter}
        />
        {onAdd && (
          <HeaderButtonIcon
            icon="add"
            aria-label={t('common.buttons.add')}
            disabled={disabled}
            onPress={onAdd}
          />
        )}
      </Box>
      <ListSearchInput
        value={searchKey}
        onChange={setSearchKey}
        placeholder={inputPlaceholder}
        maxLength={DEVICE_NAME_MAX_LENGTH}
        disabled={disabled}
      />
    </Box>
  );
}
