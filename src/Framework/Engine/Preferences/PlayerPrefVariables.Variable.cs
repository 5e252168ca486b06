using System.Globalization;

namespace Gloamcraft.Framework;

public static partial class PlayerPrefVariables
{
    private enum State
    {
        /// <summary>The value was not read from the preferences yet.</summary>
        NotInit = 0,
        KeyDoesNotExist = 1,
        HasValue = 2,
    }

    /// <summary>Reads the preferences once and writes only changed values.</summary>
    private abstract class Variable<T> : IPlayerPrefsVariable<T>
    {
        protected T value = default!;
        private readonly bool isUserSpecific;
        private readonly string initialKey;
        private State currentState;

        protected Variable(string key, bool isUserSpecific)
        {
            this.isUserSpecific = isUserSpecific;
            initialKey = key;
            Key = isUserSpecific ? key + userSufix : key;
        }

        public string Key { get; private set; }

        public bool HasValue
        {
            get
            {
                if (currentState == State.NotInit)
                {
                    var found = Platform.Preferences.Has(Key) && ReadInitialStateFromPlayerPrefs();
                    currentState = found ? State.HasValue : State.KeyDoesNotExist;
                }
                return currentState == State.HasValue;
            }
        }

        public T Value
        {
            get => HasValue ? value : default!;
            set
            {
                if (currentState == State.HasValue && EqualityComparer<T>.Default.Equals(value, this.value))
                    return;
                this.value = value;
                PushChangesToPlayerPrefs();
                currentState = State.HasValue;
                SaveIfAsked();
            }
        }

        public T GetValueOrDefault(T defaultValue) => HasValue ? value : defaultValue;

        public void DeleteKey()
        {
            if (currentState == State.KeyDoesNotExist)
                return;
            currentState = State.KeyDoesNotExist;
            Platform.Preferences.Delete(Key);
            SaveIfAsked();
        }

        public void InitializeWithPlayerSufix()
        {
            if (!isUserSpecific)
                return;
            Key = initialKey + userSufix;
            currentState = State.NotInit;
        }

        protected abstract bool ReadInitialStateFromPlayerPrefs();

        protected abstract void PushChangesToPlayerPrefs();
    }

    private sealed class IntVariable(string key, bool isUserSpecific) : Variable<int>(key, isUserSpecific)
    {
        protected override bool ReadInitialStateFromPlayerPrefs()
        {
            value = Platform.Preferences.GetInt(Key);
            return true;
        }

        protected override void PushChangesToPlayerPrefs() => Platform.Preferences.Set(Key, value);
    }

    private sealed class BoolVariable(string key, bool isUserSpecific) : Variable<bool>(key, isUserSpecific)
    {
        protected override bool ReadInitialStateFromPlayerPrefs()
        {
            value = Platform.Preferences.GetInt(Key) != 0;
            return true;
        }

        protected override void PushChangesToPlayerPrefs() => Platform.Preferences.Set(Key, value ? 1 : 0);
    }

    private sealed class FloatVariable(string key, bool isUserSpecific) : Variable<float>(key, isUserSpecific)
    {
        protected override bool ReadInitialStateFromPlayerPrefs()
        {
            value = Platform.Preferences.GetFloat(Key);
            return true;
        }

        protected override void PushChangesToPlayerPrefs() => Platform.Preferences.Set(Key, value);
    }

    private sealed class StringVariable(string key, bool isUserSpecific) : Variable<string?>(key, isUserSpecific)
    {
        protected override bool ReadInitialStateFromPlayerPrefs()
        {
            value = Platform.Preferences.GetText(Key);
            return true;
        }

        protected override void PushChangesToPlayerPrefs() => Platform.Preferences.Set(Key, value ?? "");
    }

    // The preferences can't store the next two types, so they are stored as text that doesn't depend on the system's language.
    private sealed class LongVariable(string key, bool isUserSpecific) : Variable<long>(key, isUserSpecific)
    {
        protected override bool ReadInitialStateFromPlayerPrefs() =>
            long.TryParse(Platform.Preferences.GetText(Key), NumberStyles.Integer, CultureInfo.InvariantCulture, out value);

        protected override void PushChangesToPlayerPrefs() =>
            Platform.Preferences.Set(Key, value.ToString(CultureInfo.InvariantCulture));
    }

    private sealed class DateTimeVariable(string key, bool isUserSpecific) : Variable<DateTime>(key, isUserSpecific)
    {
        protected override bool ReadInitialStateFromPlayerPrefs() => DateTime.TryParse(
            Platform.Preferences.GetText(Key), CultureInfo.InvariantCulture, DateTimeStyles.None, out value);

        protected override void PushChangesToPlayerPrefs() =>
            Platform.Preferences.Set(Key, value.ToString(CultureInfo.InvariantCulture));
    }
}
