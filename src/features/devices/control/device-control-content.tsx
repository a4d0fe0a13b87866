import { ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { BaseDeviceModel } from '@/device-model/base-device-model';
import { useTranslation } from '@/i18n/use-translation';
import { BleConnectionGuideModal } from '@/nearby/ble-connection-guide-modal';
import { BleEnableGuideCard } from '@/nearby/ble-enable-guide-card';
import { BleStateModal } from '@/nearby/ble-state-modal';
import { MyIcon } from '@/ui/icons/my-icon';
import { Box } from '@/ui/kit/box';
import { Header } from '@/ui/widgets/header';
import { List } from '@/ui/widgets/list';
import { ListItem } from '@/ui/widgets/list-item';
import { DeviceOperationDialog } from './device-operation-dialog';
import { useDeviceControl } from './use-device-control';

interface DeviceControlContentProps {
  deviceId: string;
  deviceModel: BaseDeviceModel;
}

export function DeviceControlContent({ deviceId, deviceModel }: DeviceControlContentProps) {
  const { t } = useTranslation();
  const { bottom } = useSafeAreaInsets();
  const control = useDeviceControl(deviceId, deviceModel.sn);
  return (
    <Box className="flex-1 bg-base-bg">
      <Header title={t('device.control.title')} />
      <ScrollView
        showsVerticalScrollIndicator={false}
        contentContainerClassName="gap-3 px-4 pt-2"
        contentContainerStyle={{ paddingBottom: bottom + 24 }}
      >
        <BleEnableGuideCard />
        <List>
          <ListItem
            border
            dynamicWidth="left"
            leftMaxWidth={85}
            icon={<MyIcon name="power-on" size="xl" />}
            label={t('common.buttons.restart')}
            description={t('device.control.restartDesc')}
            arrow
            onPress={() => control.ask('restart')}
          />
          <ListItem
            border
            dynamicWidth="left"
            leftMaxWidth={85}
            icon={<MyIcon name="reset" size="xl" />}
            label={t('common.buttons.reset')}
            description={t('device.control.resetDesc')}
            arrow
            onPress={() => control.ask('reset')}
          />
          <ListItem
            dynamicWidth="left"
            leftMaxWidth={85}
            icon={<MyIcon name="upload" size="xl" />}
            label={t('device.upgrade.title')}
            description={t('device.control.upgradeDesc')}
            arrow
            onPress={control.upgrade}
          />
        </List>
      </ScrollView>
      <DeviceOperationDialog
        operation={control.operation}
        isOperating={control.isOperating}
        onCancel={control.cancel}
        onConfirm={control.confirm}
      />
      <BleConnectionGuideModal {...control.guide} />
      <BleStateModal />
    </Box>
  );
}
