export { PPICalculatorPage as default } from '@/features/tools/ppi/ppi-calculator-page';
