import { getDeviceId } from '@/domain/device/device-resource';
import { useTranslation } from '@/i18n/use-translation';
import { MyIcon } from '@/ui/icons/my-icon';
import { Box } from '@/ui/kit/box';
import { EndlessList } from '@/ui/list/endless-list';
import { ListEmpty } from '@/ui/list/list-empty';
import { ListState } from '@/ui/list/list-state';
import { Modal } from '@/ui/modal/modal';
import { ListSearchInput } from '@/ui/search/list-search-input';
import { BatchActionBar } from '@/ui/selection/batch-action-bar';
import { GatewayBindableDeviceItem } from './gateway-bindable-device-item';
import { type GatewayDeviceBindingOptions, useGatewayDeviceBinding } from './use-gateway-device-binding';

export function GatewayDeviceBindModal(props: GatewayDeviceBindingOptions) {
  const { t } = useTranslation();
  const binding = useGatewayDeviceBinding(props);
  const { list, searchText, selection, isBinding } = binding;
  const { selectedCount, allItemsSelected, selectedKeySet } = selection;
  const close = () => {
    if (!isBinding) props.onClose();
  };
  const loadingText = t('common.messages.loading');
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
        <Box className="flex-1 gap-1">
          <ListSearchInput
            value={searchText}
            onChange={binding.setSearchText}
            placeholder={t('gateway.detail.bindDeviceSearch')}
          />
          <EndlessList
            // A new key remounts the list, so that it starts at the top when a search begins or ends.
            key={searchText ? 'found' : 'all'}
            isInSheet
            source={list.source}
            rows={list.allData}
            getRowKey={getDeviceId}
            gap={12}
            endTexts={{ loadingText }}
            extraData={selectedKeySet}
            renderItem={({ item }) => (
              <GatewayBindableDeviceItem
                device={item}
                selected={selectedKeySet.has(item.device_id)}
                onPress={selection.toggleItem}
              />
            )}
            ListEmptyComponent={
              <ListState {...list.source} loadingText={loadingText}>
                <ListEmpty
                  isEmpty
                  centered
                  icon={<MyIcon name="ipad" size={56} action="disabled" />}
                  message={t(
                    searchText.trim()
                      ? 'gateway.detail.noBindableDevicesForSearch'
                      : 'gateway.detail.noBindableDevices',
                  )}
                />
              </ListState>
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
