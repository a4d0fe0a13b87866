export { TemplateDetail as default } from '@/features/templates/detail/template-detail';
