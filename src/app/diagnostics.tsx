export { DiagnosticsPage as default } from '@/features/tools/diagnostics/diagnostics-page';
