export { PublicTemplates as default } from '@/features/templates/library/public-templates';
