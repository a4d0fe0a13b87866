export { ProfileSettingsPage as default } from '@/features/account/profile/profile-settings-page';
