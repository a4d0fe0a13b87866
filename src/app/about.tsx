export { AboutPage as default } from '@/features/account/profile/about-page';
