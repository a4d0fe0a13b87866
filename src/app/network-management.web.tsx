export { NetworkManagementWebRedirect as default } from '@/features/tools/networks/network-management-web-redirect';
