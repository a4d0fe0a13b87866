export { FirmwarePage as default } from '@/features/firmware/firmware-page';
