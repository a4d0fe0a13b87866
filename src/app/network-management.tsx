export { NetworkManagementPage as default } from '@/features/tools/networks/network-management-page';
