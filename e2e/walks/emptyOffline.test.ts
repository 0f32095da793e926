/*
 * Starts the shared walk in Hindi, signed out, without records, server down.
 */
import { walkThrough } from '../support/walk';

walkThrough({ data: 'empty', server: 'down', language: 'hi', isSignedIn: false });
