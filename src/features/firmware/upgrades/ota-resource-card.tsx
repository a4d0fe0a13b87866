import { memo } from 'react';
import {
  type DeviceDisplayStatus,
  getDeviceDisplayStatus,
  getDeviceStatusTextKey,
} from '@/domain/device/device-display-status';
import type { OtaUpgradeResource } from '@/domain/ota/ota-upgrade-resource';
import { canRetryOtaUpgradeResource, isOtaUpgradeSelectable } from '@/domain/ota/ota-upgrade-selection';
import { useTranslation } from '@/i18n/use-translation';
import { Loading } from '@/ui/feedback/loading';
import { Box } from '@/ui/kit/box';
import { Text } from '@/ui/kit/text';
import { cn } from '@/ui/kit/tv';
import { SelectableCard } from '@/ui/selection/selectable-card';
import { OtaDeviceIcon } from '../ota-device-icon';
import { getOtaActionPresentation, isOtaUpgradeUnavailable } from './ota-action-presentation';

interface OtaResourceCardProps {
  resource: OtaUpgradeResource;
  selectionMode: boolean;
  selected: boolean;
  onPress: (resource: OtaUpgradeResource) => void;
  onLongPress: (resource: OtaUpgradeResource) => void;
}

const statusTones: Partial<Record<DeviceDisplayStatus, string>> = {
  online: 'text-success-600',
  alarm: 'text-error-600',
};

export const OtaResourceCard = memo(function OtaResourceCard({
  resource,
  selectionMode,
  selected,
  onPress,
  onLongPress,
}: OtaResourceCardProps) {
  const { t } = useTranslation();
  const status = getDeviceDisplayStatus(resource);
  const isDimmed =
    isOtaUpgradeUnavailable(resource) ||
    (resource.ota_status === 'failed' && !canRetryOtaUpgradeResource(resource));
  const isSelectable = isOtaUpgradeSelectable(resource);
  return (
    <SelectableCard
      selectable={selectionMode}
      selected={selected}
      className={cn('min-h-[72px] py-[11px]', isDimmed && 'opacity-60')}
      onPress={() => onPress(resource)}
      onLongPress={isSelectable ? () => onLongPress(resource) : undefined}
    >
      <OtaDeviceIcon deviceType={resource.device_type} action={isDimmed ? 'disabled' : 'normal'} />
      <Box className="min-w-0 flex-1 gap-0.5">
        <Text size="md" numberOfLines={1} className="font-medium">
          {resource.name || resource.sn}
        </Text>
        <Text size="sm" numberOfLines={1} className={cn(!isDimmed && 'text-typography-auxiliary')}>
          <Text size="sm" className={cn(!isDimmed && (statusTones[status] ?? 'text-typography-auxiliary'))}>
            {t(getDeviceStatusTextKey(status))}
          </Text>
          {` · ${resource.model || '—'}`}
        </Text>
      </Box>
      <Badge resource={resource} />
    </SelectableCard>
  );
});

const badgeTones = {
  retry: 'text-error-600',
  upgrade: 'text-success-600',
  disabled: 'text-typography-disabled',
};

function Badge({ resource }: Pick<OtaResourceCardProps, 'resource'>) {
  const { t } = useTranslation();
  const action = getOtaActionPresentation(resource);
  if (!action) return null;
  const label = t(action.labelKey);
  if (action.type === 'loading') return <Loading label={label} />;
  return (
    <Text size="md" className={cn('max-w-[50%] shrink-0 text-right font-medium', badgeTones[action.type])}>
      {label}
    </Text>
  );
}
