/** The hooks that screens take, in one list. Code in src/ imports from the modules that own them. */
export { useAppSettings } from '@/core/stores/use-app-settings';
export { useUserInfo } from '@/features/account/data/use-user-info';
export { useServerConfig } from '@/features/account/server/use-server-config';
export { useAuth } from '@/features/account/use-auth';
export { useLogin } from '@/features/account/use-login';
export { useBatchDeleteDevices } from '@/features/devices/data/use-batch-delete-devices';
export { useDeviceList } from '@/features/devices/data/use-device-list';
export { useDeviceSearchFields } from '@/features/devices/data/use-device-search-fields';
export {
  EVENT_UNREAD_COUNT_QUERY_KEY,
  EVENT_UNREAD_COUNT_STALE_TIME,
  useEventUnreadCount,
} from '@/features/events/data/use-event-unread-count';
export { useBleConnectedPeripheral } from '@/nearby/use-ble-connected-peripheral';
export { useBleConnectionGuard } from '@/nearby/use-ble-connection-guard';
export { useBleScan } from '@/nearby/use-ble-scan';
export { useBleState } from '@/nearby/use-ble-state';
export { useDeviceRead } from '@/nearby/use-device-read';
export { useDeviceServerConnect } from '@/nearby/use-device-server-connect';
export { useDeviceWrite } from '@/nearby/use-device-write';
export { useHttpErrorHandler } from '@/shell/queries/use-http-error-handler';
export { DEFAULT_MANUAL_REFRESH_MIN_DURATION_MS, useManualRefresh } from '@/shell/queries/use-manual-refresh';
export { usePaginatedFlatList } from '@/shell/queries/use-paginated-flat-list';
export { getAppInfo } from '@/shell/services/app-info';
export { useAppInfo } from '@/shell/services/use-app-info';
export { useHaptic } from '@/ui/feedback/use-haptic';
export { useToast } from '@/ui/feedback/use-toast';
export { useCornerRadius } from '@/ui/modal/use-corner-radius';
export { useModal } from '@/ui/modal/use-modal';
export { useModalStyle } from '@/ui/modal/use-modal-style';
export { usePasswordModal } from '@/ui/modal/use-password-modal';
export { usePortal } from '@/ui/modal/use-portal';
export { useAppActionSheet } from '@/ui/widgets/use-app-action-sheet';
export { useBatchSelection } from '@/ui/widgets/use-batch-selection';
export { useHeaderDynamicVisible } from '@/ui/widgets/use-header-dynamic-visible';
export { useHeaderStyle } from '@/ui/widgets/use-header-style';
export { useMultiTap } from '@/ui/widgets/use-multi-tap';
export { useScrollEvent } from '@/ui/widgets/use-scroll-event';
export { useSearchKey } from '@/ui/widgets/use-search-key';
export { useTextEdit } from '@/ui/widgets/use-text-edit';
export { useUnsavedChangesWarning } from '@/ui/widgets/use-unsaved-changes-warning';
