import { getDeviceId } from '@/domain/device/device-resource';
import { useTranslation } from '@/i18n/use-translation';
import { PagedList } from '@/shell/queries/paged-list';
import { Box } from '@/ui/kit/box';
import { Text } from '@/ui/kit/text';
import { Modal } from '@/ui/modal/modal';
import { ListSearchInput } from '@/ui/search/list-search-input';
import { BatchActionBar } from '@/ui/selection/batch-action-bar';
import { GatewayBindableDeviceItem } from './gateway-bindable-device-item';
import { type GatewayDeviceBindingOptions, useGatewayDeviceBinding } from './use-gateway-device-binding';

/** Where the user picks the devices that are to report through a gateway. */
export function GatewayDeviceBindModal(props: GatewayDeviceBindingOptions) {
  const { t } = useTranslation();
  const binding = useGatewayDeviceBinding(props);
  const { list, searchText, selection, isBinding } = binding;
  const { selectedCount, allItemsSelected, selectedKeySet } = selection;
  const close = () => {
    if (!isBinding) props.onClose();
  };
  const emptyText = searchText.trim()
    ? t('gateway.detail.noBindableDevicesForSearch')
    : t('gateway.detail.noBindableDevices');
  return (
    <Modal
      visible={props.visible}
      setVisible={close}
      canClose={!isBinding}
      size="full"
      placement="bottom"
      dragToClose
      title={t('gateway.detail.bindDevice')}
      scrollableBody={false}
      body={
        <Box className="flex-1 gap-3">
          <ListSearchInput
            value={searchText}
            onChange={binding.setSearchText}
            placeholder={t('gateway.detail.bindDeviceSearch')}
          />
          <PagedList
            isInSheet
            list={list}
            getRowId={getDeviceId}
            extraData={selectedKeySet}
            renderItem={({ item }) => (
              <GatewayBindableDeviceItem
                device={item}
                selected={selectedKeySet.has(item.device_id)}
                onPress={selection.toggleItem}
              />
            )}
            ListEmptyComponent={
              <Text className="pt-[100px] text-center text-typography-secondary">
                {list.hasLoadError && list.loadErrorMessage}
                {!list.hasLoadError && (list.hasLoadedData ? emptyText : t('common.messages.loading'))}
              </Text>
            }
          />
        </Box>
      }
      footer={
        <BatchActionBar
          className="gap-2"
          selectAllChecked={allItemsSelected}
          selectAllIndeterminate={selection.partiallyItemsSelected}
          selectAllLabel={t('device.batch.selectAll')}
          onSelectAllPress={selection.toggleAllItems}
          exitLabel={t('device.batch.exitSelection')}
          onExitPress={close}
          primaryLabel={
            selectedCount > 0
              ? t('gateway.detail.bindSelected', { count: selectedCount })
              : t('gateway.detail.bind')
          }
          primaryDisabled={selectedCount === 0}
          primaryLoading={isBinding}
          onPrimaryPress={() => void binding.bind()}
        />
      }
    />
  );
}
