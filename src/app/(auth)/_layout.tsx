export { AuthLayout as default } from '@/features/account/sign-in/auth-layout';
