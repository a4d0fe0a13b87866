export { ForgotPasswordScreen as default } from '@/features/account/registration/forgot-password-screen';
