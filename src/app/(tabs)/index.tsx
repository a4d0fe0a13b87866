export { DeviceList as default } from '@/features/devices/list/device-list';
