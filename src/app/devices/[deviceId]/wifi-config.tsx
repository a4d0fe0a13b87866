export { WiFiNetworkConfigPage as default } from '@/features/devices/wifi/wifi-network-config-page';
