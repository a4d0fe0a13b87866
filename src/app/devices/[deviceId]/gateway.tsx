export { GatewayNetworkDetail as default } from '@/features/devices/gateway/gateway-network-detail';
