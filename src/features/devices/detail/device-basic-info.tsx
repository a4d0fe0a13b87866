import type { BaseDeviceModel } from '@/device-model/base-device-model';
import { getDeviceStatusTextKey } from '@/domain/device/device-display-status';
import { formatOptionalText } from '@/domain/format/format-optional-text';
import { useTranslation } from '@/i18n/use-translation';
import { Text } from '@/ui/kit/text';
import { CopyListItem } from '@/ui/list/copy-list-item';
import { List } from '@/ui/list/list';
import { ListItem } from '@/ui/list/list-item';
import { DeviceStatusIcon } from '../shared/device-status-icon';
import { useDeviceDetailDisplay } from './use-device-detail-display';

interface DeviceBasicInfoProps {
  deviceModel: BaseDeviceModel;
  onEditName: () => void;
  onEditDescription: () => void;
}

export function DeviceBasicInfo({ deviceModel, onEditName, onEditDescription }: DeviceBasicInfoProps) {
  const { t } = useTranslation();
  const { isLoRaDevice, loraFrequencyBand } = useDeviceDetailDisplay(deviceModel);
  const { name, model, sn, hardwareVersion, firmwareVersion } = deviceModel;
  const row = { border: true, dynamicWidth: 'left' } as const;
  return (
    <List title={t('device.detail.basicInfo')}>
      <ListItem {...row} label={t('common.fields.deviceName')} arrow onPress={onEditName}>
        {name}
      </ListItem>
      <ListItem {...row} label={t('common.fields.status')}>
        <Text className="text-typography-secondary">
          {t(getDeviceStatusTextKey(deviceModel.getDisplayStatus()))}
        </Text>
        <DeviceStatusIcon device={deviceModel.getStatusSnapshot()} size="md" />
      </ListItem>
      <ListItem {...row} label={t('device.detail.battery')}>
        {deviceModel.getBatteryText()}
      </ListItem>
      <ListItem {...row} label={t('common.fields.model')}>
        {model}
      </ListItem>
      <CopyListItem {...row} label={t('common.fields.sn')} value={sn ?? ''} />
      <ListItem {...row} label={t('device.columns.hardwareVersion')}>
        {formatOptionalText(hardwareVersion)}
      </ListItem>
      <ListItem {...row} label={t('device.columns.firmwareVersion')}>
        {formatOptionalText(firmwareVersion)}
      </ListItem>
      {isLoRaDevice && (
        <ListItem {...row} label={t('device.detail.frequencyBand')}>
          {loraFrequencyBand}
        </ListItem>
      )}
      <ListItem {...row} label={t('common.fields.description')} arrow onPress={onEditDescription}>
        {deviceModel.getDescriptionText()}
      </ListItem>
      <ListItem {...row} border={false} label={t('device.detail.addedAt')}>
        {deviceModel.getCreatedAtText()}
      </ListItem>
    </List>
  );
}
