/*
 * Starts the shared walk in Hindi, signed in, with ten years of records, server up.
 */
import { walkThrough } from '../support/walk';

walkThrough({ data: 'tenYears', server: 'up', language: 'hi', isSignedIn: true });
