export { ChangePasswordPage as default } from '@/features/account/security/change-password-page';
