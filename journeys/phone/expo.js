/* Replaces the native modules of Expo's libraries, in `globalThis.expo`. The host stores their data. */
module.exports = host => {
  const isAndroid = host.platform === 'android'

  class EventEmitter {
    listeners = new Map()
    addListener(event, listener) {
      // Stores a new array instead of changing the old one, so a listener added or removed during
      // `emit` doesn't disturb the round in progress.
      this.listeners.set(event, [...(this.listeners.get(event) ?? []), listener])
      return {remove: () => this.removeListener(event, listener)}
    }
    /**
     * Compares by identity: a function added twice for an event is removed completely by one call.
     */
    removeListener(event, listener) {
      this.listeners.set(
        event,
        (this.listeners.get(event) ?? []).filter(known => known !== listener),
      )
    }
    removeAllListeners(event) {
      this.listeners.delete(event)
    }
    /**
     * Calls the listeners synchronously in the order they were added; one that throws keeps the
     * later ones from being called.
     */
    emit(event, ...values) {
      for (const listener of this.listeners.get(event) ?? []) listener(...values)
    }
    listenerCount(event) {
      return this.listeners.get(event)?.length ?? 0
    }
  }
  class SharedObject extends EventEmitter {
    release() {}
  }
  class SharedRef extends SharedObject {}
  class NativeModule extends EventEmitter {}

  const later = async value => value
  const done = async () => undefined
  const nothing = () => {}
  // Builds the array with this context's own Uint8Array, because one from the host would fail
  // `instanceof` checks in the app.
  const bytes = value => new Uint8Array(value)
  /** Converts errors of Node: in this context they are no instances of `Error`. */
  const guest = promise =>
    new Promise((resolve, reject) => promise.then(resolve, error => reject(new Error(String(error?.message ?? error)))))

  const answer = isGranted => ({
    granted: isGranted,
    canAskAgain: true,
    status: isGranted ? 'granted' : 'denied',
    expires: 'never',
  })
  // Asks the host at each call, so a permission granted while the app runs takes effect. Checking
  // and requesting share this function: a request shows no dialog and grants nothing, it only
  // reports what the host allows.
  const permission = name => () => later(answer(host.may(name)))

  // The functions called in this table are declared below the return and are hoisted. The classes
  // and constants they use are not, so those must stay above it.
  const modules = {
    ExpoApplication: {
      androidId: host.id,
      getIosIdForVendorAsync: () => later(host.id),
      nativeApplicationVersion: host.version,
      nativeBuildVersion: '1',
      applicationId: 'cl.orvel.app',
    },
    ExpoAsset: {downloadAsync: url => later(url)},
    ExpoBackgroundNotificationTasksModule: {},
    ExpoBadgeModule: {setBadgeCountAsync: () => later(true), getBadgeCountAsync: () => later(0)},
    ExpoCamera: {getCameraPermissionsAsync: permission('camera'), requestCameraPermissionsAsync: permission('camera')},
    ExpoClipboard: {setStringAsync: text => later(host.copy(text)), getStringAsync: () => later(host.copied ?? '')},
    ExpoContactsNext: contacts(),
    ExpoCrypto: {
      // Fills the caller's array in place, with one value from the host for each element.
      getRandomValues: array => array.set(host.randomBytes(array.length)),
      getRandomBytes: length => bytes(host.randomBytes(length)),
    },
    ExpoDevice: {osVersion: isAndroid ? '15' : '18.2', brand: 'Marca', modelName: 'Modelo', isDevice: true},
    ExpoDocumentPicker: {
      // Copies the chosen file's fields into an object of this context. A failure of the host's
      // picker rejects with an `Error` that the app recognises.
      getDocumentAsync: () => guest(host.pickFile()).then(file => ({canceled: false, assets: [{...file}]})),
    },
    ExpoFetchModule: network(),
    ExpoFontLoader: {getLoadedFonts: () => [], loadAsync: done},
    ExpoHaptics: {impactAsync: done, performHapticsAsync: done, notificationAsync: done, selectionAsync: done},
    ExpoImage: {Image: SharedRef, prefetch: () => later(true)},
    ExpoKeepAwake: {activate: done, deactivate: done},
    ExpoLinking: {getLinkingURL: () => host.link ?? null},
    ExpoLocalAuthentication: {
      hasHardwareAsync: () => later(false),
      isEnrolledAsync: () => later(false),
      // Resolves with a failure instead of rejecting, in line with a phone that has no biometric
      // hardware.
      authenticateAsync: () => later({success: false, error: 'not_enrolled'}),
    },
    ExpoLocation: location(),
    ExpoNotificationCategoriesModule: {},
    ExpoNotificationChannelGroupManager: {},
    ExpoNotificationChannelManager: {setNotificationChannelAsync: (_id, channel) => later(channel)},
    ExpoNotificationPermissionsModule: {
      getPermissionsAsync: permission('notifications'),
      requestPermissionsAsync: permission('notifications'),
    },
    ExpoNotificationPresenter: {dismissAllNotificationsAsync: () => later(host.takeNotificationsAway())},
    ExpoNotificationScheduler: {
      // Hands the notification to the host at once, and gives the id only after the host has
      // finished with it.
      scheduleNotificationAsync: (id, content) => later(host.onNotification(id, content)).then(() => id),
    },
    ExpoNotificationsEmitter: {getLastNotificationResponse: () => host.launching ?? null},
    ExpoNotificationsHandlerModule: {handleNotificationAsync: done},
    ExpoPushTokenManager: {getDevicePushTokenAsync: () => later('push-token')},
    ExpoScreenCapture: {
      preventScreenCapture: done,
      allowScreenCapture: done,
      enableAppSwitcherProtection: done,
      disableAppSwitcherProtection: done,
    },
    ExpoSecureStore: {
      getValueWithKeyAsync: () => later(null),
      deleteValueWithKeyAsync: done,
    },
    NotificationsServerRegistrationModule: {
      getInstallationIdAsync: () => later('installation'),
      getRegistrationInfoAsync: () => later(null),
    },
    ExpoSharing: {shareAsync: url => later(host.share(url))},
    ExpoSplashScreen: {preventAutoHideAsync: done, hide: nothing},
    ExpoSQLite: databases(),
    ExpoStoreReview: {isAvailableAsync: () => later(false), requestReview: done},
    ExpoVideo: {
      VideoPlayer: class VideoPlayer extends SharedObject {
        play() {
          // Deferred so that `play` returns first, and a listener added right after it still hears
          // the event.
          setTimeout(() => this.emit('statusChange', {status: 'readyToPlay'}))
        }
        replace() {}
        replaceAsync() {}
      },
      VideoThumbnail: SharedRef,
    },
    ExpoWebBrowser: {openBrowserAsync: url => later(host.open(url)).then(() => ({type: 'opened'}))},
    ExponentConstants: {executionEnvironment: 'bare', manifest: null},
    FileSystem: files(),
  }
  // Turns each plain object into a NativeModule, which gives it `addListener` and `emit`. The
  // entries were listed beforehand, so replacing them during the loop is no problem. The name is
  // defined as a property that enumeration skips.
  for (const [name, members] of Object.entries(modules))
    modules[name] = Object.defineProperties(new NativeModule(), {
      ...Object.getOwnPropertyDescriptors(members),
      __expo_module_name__: {value: name},
    })

  // Claims to contain any attribute: `anything.color` and `'color' in anything` are both true, so
  // no view's attribute is refused. Enumerating or spreading it gives nothing.
  const anything = new Proxy({}, {get: () => true, has: () => true, ownKeys: () => []})
  globalThis.expo = {
    EventEmitter,
    SharedObject,
    SharedRef,
    NativeModule,
    modules,
    getViewConfig: () => ({validAttributes: anything, directEventTypes: {}}),
    uuidv4: () => host.uuid(),
    uuidv5: () => host.uuid(),
  }
  return {modules}

  function network() {
    // Reads everything from `answer`, which `NativeRequest.start` sets. Until then the getters for
    // headers, status and address throw.
    class NativeResponse extends SharedObject {
      get bodyUsed() {
        return false
      }
      get _rawHeaders() {
        return this.answer.headers
      }
      get status() {
        return this.answer.status
      }
      get statusText() {
        return this.answer.statusText
      }
      get url() {
        return this.answer.url
      }
      get redirected() {
        return this.answer.redirected
      }
      /**
       * Delivers the whole body as one piece, so no events for single chunks follow.
       */
      startStreaming() {
        return guest(this.answer.body()).then(bytes)
      }
      cancelStreaming() {}
      arrayBuffer() {
        return guest(this.answer.body()).then(body => bytes(body).buffer)
      }
      text() {
        return guest(this.answer.text())
      }
    }
    class NativeRequest extends SharedObject {
      constructor(response) {
        super()
        this.response = response
      }
      async start(url, {headers, method, redirect}, body) {
        // Keeps the exchange before waiting for its answer, so that `cancel` can abort a request
        // in progress. Before `start` there is none, and `cancel` does nothing.
        this.exchange = host.fetch(url, {headers, method, redirect, body})
        this.response.answer = await guest(this.exchange.answer)
        // The same object that the constructor received, now filled in, so the app's earlier
        // reference to it works too.
        return this.response
      }
      cancel() {
        this.exchange?.abort()
      }
    }
    return {NativeRequest, NativeResponse}
  }

  function databases() {
    class NativeStatement extends SharedObject {
      /**
       * Blobs arrive apart from the other parameters and are merged back by key. For a list the
       * keys are positions, which JavaScript orders by number: {0: 'a', 2: 'b'} with the blob {1:
       * x} gives 'a', x, 'b'. Named parameters are passed as an object.
       */
      async runAsync(_database, params, blobs, isList) {
        const {changes, lastInsertRowId, rows} = this.prepared.run(
          isList ? Object.values({...params, ...blobs}) : {...params, ...blobs},
        )
        // Keeps the rows for the calls that follow. The first is taken out for the result: of
        // three rows, this call returns the first, `stepAsync` the second and `getAllAsync` the
        // third.
        this.rows = rows
        return {changes, lastInsertRowId, firstRowValues: this.rows.shift() ?? []}
      }
      stepAsync() {
        // Null tells the caller that no rows are left.
        return later(this.rows.shift() ?? null)
      }
      getAllAsync() {
        // Takes all remaining rows and leaves the list empty, so a second call returns none.
        return later(this.rows.splice(0))
      }
      resetAsync() {
        return later()
      }
      getColumnNamesAsync() {
        return later(this.prepared.columns)
      }
      finalizeAsync() {
        return later()
      }
    }
    class NativeDatabase extends SharedObject {
      constructor(path) {
        super()
        this.path = path
      }
      async initAsync() {
        // Opens the database here and not in the constructor, so this must run before any
        // statement is executed or prepared.
        this.database = host.openDatabase(this.path)
      }
      async execAsync(text) {
        attempt(() => this.database.exec(text))
      }
      async prepareAsync(statement, text) {
        // Attaches the host's statement to the app's object, which `runAsync` and
        // `getColumnNamesAsync` depend on. Faulty SQL fails here already, before anything runs.
        statement.prepared = attempt(() => this.database.prepare(text))
        return statement
      }
      async isInTransactionAsync() {
        return this.database.isInTransaction()
      }
      async closeAsync() {}
    }
    return {
      defaultDatabaseDirectory: `${host.documents}/SQLite`,
      bundledExtensions: {},
      ensureDatabasePathExistsAsync: done,
      deleteDatabaseAsync: path => later(host.deleteDatabase(path)),
      NativeDatabase,
      NativeStatement,
    }
  }

  // Does for direct calls what `guest` does for promises: it rethrows the host's error as an
  // `Error` of this context and keeps only the message.
  function attempt(act) {
    try {
      return act()
    } catch (error) {
      throw new Error(String(error?.message ?? error))
    }
  }

  function files() {
    const downloads = `${host.documents}/Downloads`
    class FileSystemPath extends SharedObject {
      constructor(uri) {
        super()
        this.uri = uri
      }
      validatePath() {}
      create() {
        // Reports only paths in the downloads folder, without the folder and its slash:
        // "Downloads/a.pdf" is saved as "a.pdf". The file has no content yet, so `exists` stays
        // false until `write`.
        if (this.uri.startsWith(downloads)) host.onSaved(this.uri.slice(downloads.length + 1))
      }
      get exists() {
        return host.files.has(this.uri)
      }
      delete() {
        host.files.delete(this.uri)
      }
    }
    class FileSystemFile extends FileSystemPath {
      write(content) {
        // Text is stored as it is, while binary content passes through the host's `keep` first.
        host.files.set(this.uri, typeof content === 'string' ? content : host.keep(content))
      }
      async bytes() {
        // The inner `bytes` is the helper above, not this method. A file that was never written
        // reads as empty.
        return bytes(host.files.get(this.uri) ?? [])
      }
    }
    class FileSystemDirectory extends FileSystemPath {
      createFile(name) {
        const file = new FileSystemFile(`${this.uri}/${name}`)
        // Creating the file reports it to the host at once if the directory is the downloads
        // folder, before the app writes its content.
        file.create()
        return file
      }
    }
    return {
      FileSystemFile,
      FileSystemDirectory,
      FileSystemUploadTask: SharedObject,
      FileSystemDownloadTask: SharedObject,
      FileSystemWatcher: SharedObject,
      documentDirectory: host.documents,
      cacheDirectory: host.cache,
      bundleDirectory: 'file:///app',
      // Chooses the downloads folder without asking, so files that the app creates there are
      // reported as saved.
      pickDirectoryAsync: () => later(new FileSystemDirectory(downloads)),
    }
  }

  function contacts() {
    class Contact extends SharedObject {
      /**
       * Copies each contact and its list of phones, so that changes made by the app don't reach
       * the host's data.
       */
      static getAllDetails = () => later(host.contacts.map(contact => ({...contact, phones: [...contact.phones]})))
      static async create({givenName, phones}) {
        host.contacts.push({id: givenName, fullName: givenName, phones})
      }
    }
    return {
      Contact,
      getPermissionsAsync: permission('contacts'),
      requestPermissionsAsync: permission('contacts'),
    }
  }

  function location() {
    // Throws when the host gives no place. The callers are async, so the app sees a rejected
    // promise.
    const here = () => {
      const place = host.place()
      if (!place) throw new Error('Not allowed to know the place')
      return {coords: {...place}, timestamp: Date.now()}
    }
    return {
      getForegroundPermissionsAsync: permission('geolocation'),
      requestForegroundPermissionsAsync: permission('geolocation'),
      // Location services count as switched on exactly while the host has a place.
      hasServicesEnabledAsync: () => later(!!host.place()),
      getCurrentPositionAsync: async () => here(),
      // Checks first, because an unknown last position is null here and not an error.
      getLastKnownPositionAsync: async () => (host.place() ? here() : null),
      async watchPositionImplAsync(watchId) {
        // Read before the timer is set, so a missing place rejects the call that starts watching
        // instead of failing later.
        const found = here()
        // Emits one position after the call has returned, and none when the place changes later.
        // The module is looked up only then, because `emit` exists on the NativeModule that
        // replaced the plain object in the table.
        setTimeout(() => modules.ExpoLocation.emit('Expo.locationChanged', {watchId, location: found}))
      },
      removeWatchAsync: done,
    }
  }
}
