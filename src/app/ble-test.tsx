export { BleTestIndexPage as default } from '@/features/tools/ble-test/ble-test-index-page';
