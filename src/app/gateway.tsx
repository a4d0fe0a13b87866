export { GatewayPage as default } from '@/features/gateways/list/gateway-page';
