export { DeviceTemplate as default } from '@/features/templates/display/device-template';
