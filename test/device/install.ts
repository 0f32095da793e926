// Puts an in-memory phone under `src/platform`. A test imports a service's file of this folder to
// see what the app did to the phone, or to play the phone's part.
import './ads';
import './contacts';
import './files';
import './network';
import './notifications';
import './sensors';
import './stores';
import './system';
import './widgets';
import { resetDevice } from './fake';

beforeEach(resetDevice);
