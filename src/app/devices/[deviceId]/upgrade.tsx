export { DeviceUpgrade as default } from '@/features/firmware/device/device-upgrade';
