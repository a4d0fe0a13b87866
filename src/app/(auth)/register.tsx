export { RegisterScreen as default } from '@/features/account/registration/register-screen';
