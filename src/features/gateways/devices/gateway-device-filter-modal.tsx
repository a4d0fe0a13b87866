import { getDeviceSignalLevelTextKey } from '@/domain/device/device-signal-presentation';
import type { GatewayDeviceFilterOptions } from '@/domain/gateways/gateway-device-filters';
import { useTranslation } from '@/i18n/use-translation';
import { Box } from '@/ui/kit/box';
import { FilterChip } from '@/ui/search/filter-chip';
import { FilterModal } from '@/ui/search/filter-modal';
import { FilterSection } from '@/ui/search/filter-section';
import { useDraft } from '@/ui/search/use-draft';
import {
  createGatewayDeviceFilters,
  type GatewayDeviceFilters,
  reduceGatewayDeviceFilters,
  toggleSignalQualitySelection,
} from './applied-filters';

interface GatewayDeviceFilterModalProps {
  visible: boolean;
  filters: GatewayDeviceFilters;
  options: GatewayDeviceFilterOptions;
  onClose: () => void;
  onApply: (filters: GatewayDeviceFilters) => void;
}

/** Edits a copy of the filters; the list changes on Apply. */
export function GatewayDeviceFilterModal(props: GatewayDeviceFilterModalProps) {
  const { visible, filters, options, onClose, onApply } = props;
  const { t } = useTranslation();
  const [chosen, setDraft] = useDraft(visible ? filters : undefined, filters);
  const draft = reduceGatewayDeviceFilters(chosen, options);

  return (
    <FilterModal
      open={visible}
      title={t('gateway.detail.filterDevices')}
      onClose={onClose}
      onReset={() => onApply(createGatewayDeviceFilters())}
      onApply={() => onApply(draft)}
      body={
        <Box className="gap-6">
          <FilterSection title={t('common.fields.status')}>
            {(['all', ...options.statuses] as const).map((status) => (
              <FilterChip
                key={status}
                label={t(status === 'all' ? 'common.quantifier.all' : `common.status.${status}`)}
                selected={draft.status === status}
                style={{ minWidth: 96 }}
                onPress={() => setDraft({ ...draft, status })}
              />
            ))}
          </FilterSection>
          <FilterSection title={t('gateway.detail.signalQuality')}>
            {options.signalLevels.map((level) => (
              <FilterChip
                key={level}
                label={t(getDeviceSignalLevelTextKey(level))}
                selected={draft.signalQualities.includes(level)}
                style={{ minWidth: 96 }}
                onPress={() =>
                  setDraft({
                    ...draft,
                    signalQualities: toggleSignalQualitySelection(draft.signalQualities, level),
                  })
                }
              />
            ))}
          </FilterSection>
        </Box>
      }
    />
  );
}
