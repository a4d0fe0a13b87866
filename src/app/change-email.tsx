export { ChangeEmailPage as default } from '@/features/account/security/change-email-page';
