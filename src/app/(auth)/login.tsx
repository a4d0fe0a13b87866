export { LoginScreen as default } from '@/features/account/sign-in/login-screen';
