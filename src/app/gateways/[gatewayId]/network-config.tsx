export { GatewayNetworkConfigPage as default } from '@/features/gateways/network/gateway-network-config-page';
