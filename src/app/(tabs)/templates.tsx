export { TemplateList as default } from '@/features/templates/list/template-list';
