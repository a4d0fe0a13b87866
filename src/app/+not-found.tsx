export { NotFoundScreen as default } from '@/shell/routing/not-found-screen';
