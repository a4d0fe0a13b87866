export { GatewayDevicesPage as default } from '@/features/gateways/devices/gateway-devices-page';
