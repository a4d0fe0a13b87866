export { DeviceControl as default } from '@/features/devices/control/device-control';
