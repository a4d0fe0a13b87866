import type { SearchEnumOption, SearchEnumValue } from '@/domain/search/search-fields';
import { useTranslation } from '@/i18n/use-translation';
import { Loading } from '@/ui/feedback/loading';
import { Box } from '@/ui/kit/box';
import { FilterChip } from '@/ui/search/filter-chip';
import { FilterModal } from '@/ui/search/filter-modal';
import { FilterSection } from '@/ui/search/filter-section';
import { useDraft } from '@/ui/search/use-draft';
import { type DeviceListFilters, MOBILE_DEVICE_EMPTY_FILTERS } from '../data/device-list-filters';

interface DeviceFilterModalProps {
  open: boolean;
  loading?: boolean;
  appliedFilters: DeviceListFilters;
  statusOptions: readonly SearchEnumOption[];
  modelOptions: readonly SearchEnumOption[];
  onClose: () => void;
  onApply: (filters: DeviceListFilters) => void;
}

/** Edits a copy of the filters; the list changes on Apply. */
export function DeviceFilterModal({
  open,
  loading = false,
  appliedFilters,
  statusOptions,
  modelOptions,
  onClose,
  onApply,
}: DeviceFilterModalProps) {
  const { t } = useTranslation();
  const [draft, setDraft] = useDraft(open ? appliedFilters : undefined, MOBILE_DEVICE_EMPTY_FILTERS);

  function apply(filters: DeviceListFilters) {
    setDraft(filters);
    onApply(filters);
  }

  return (
    <FilterModal
      open={open}
      title={t('device.filter.title')}
      onClose={onClose}
      onReset={() => apply(MOBILE_DEVICE_EMPTY_FILTERS)}
      onApply={() => apply(draft)}
      body={
        loading ? (
          <Box className="min-h-[200px] items-center justify-center">
            <Loading size="xl" />
          </Box>
        ) : (
          <FilterChoices
            filters={draft}
            setFilters={setDraft}
            statusOptions={statusOptions}
            modelOptions={modelOptions}
          />
        )
      }
    />
  );
}

interface FilterChoicesProps extends Pick<DeviceFilterModalProps, 'statusOptions' | 'modelOptions'> {
  filters: DeviceListFilters;
  setFilters: (filters: DeviceListFilters) => void;
}

function FilterChoices({ filters, setFilters, statusOptions, modelOptions }: FilterChoicesProps) {
  const { t } = useTranslation();
  const { status, models } = filters;

  const toggleModel = (model: SearchEnumValue) =>
    setFilters({
      ...filters,
      models: models.includes(model) ? models.filter((other) => other !== model) : [...models, model],
    });

  return (
    <Box className="gap-6">
      <FilterSection title={t('common.fields.status')}>
        {statusOptions.map(({ label, value }) => (
          <FilterChip
            key={String(value)}
            label={label}
            selected={value === status}
            style={{ minWidth: 96 }}
            onPress={() => setFilters({ ...filters, status: value })}
          />
        ))}
      </FilterSection>
      {modelOptions.length > 0 && (
        <FilterSection title={t('common.fields.model')}>
          {modelOptions.map(({ label, value }) => (
            <FilterChip
              key={String(value)}
              label={label}
              selected={models.includes(value)}
              // Model names can't wrap, so they need more room than the default padding leaves.
              style={{ width: '30%', paddingHorizontal: 8 }}
              onPress={() => toggleModel(value)}
            />
          ))}
        </FilterSection>
      )}
    </Box>
  );
}
