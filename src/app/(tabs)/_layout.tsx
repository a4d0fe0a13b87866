export { TabLayout as default } from '@/shell/routing/tab-layout';
