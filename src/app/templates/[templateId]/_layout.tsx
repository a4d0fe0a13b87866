export { TemplateLayout as default } from '@/features/templates/template-layout';
