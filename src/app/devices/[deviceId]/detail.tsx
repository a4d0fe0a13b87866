export { DeviceDetail as default } from '@/features/devices/detail/device-detail';
