export { GatewayOverviewPage as default } from '@/features/gateways/overview/gateway-overview-page';
