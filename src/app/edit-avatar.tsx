export { EditAvatarPage as default } from '@/features/account/avatar/edit-avatar-page';
