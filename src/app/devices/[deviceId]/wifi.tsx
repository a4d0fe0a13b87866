export { WiFiDetail as default } from '@/features/devices/wifi/wifi-detail';
