export { AddDevicePage as default } from '@/features/provision/page/add-device-page';
export { ErrorBoundary } from '@/shell/crash/error-boundary';
