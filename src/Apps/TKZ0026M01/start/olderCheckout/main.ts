import '@/Core/UI/styles/index.css';
import { startApplication } from '../startApplication';
import { chunks } from './chunks';

// No deployment has this page: today's shop, in which a cart of the retailer alone is bought in the older checkout.
void startApplication({ chunks, loadViews: async () => (await import('./views')).views });
