export { GatewayInfoDetailPage as default } from '@/features/gateways/info/gateway-info-detail-page';
