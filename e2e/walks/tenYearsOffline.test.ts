/*
 * Starts the shared walk in English, signed in, with ten years of records, server down.
 */
import { walkThrough } from '../support/walk';

walkThrough({ data: 'tenYears', server: 'down', language: 'en', isSignedIn: true });
