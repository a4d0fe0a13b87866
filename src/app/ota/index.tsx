export { OtaUpgradePage as default } from '@/features/firmware/upgrades/ota-upgrade-page';
