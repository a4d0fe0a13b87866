export { SelectDevices as default } from '@/features/templates/apply/select-devices';
