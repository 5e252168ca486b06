namespace Gloamcraft.Framework;

public static class TestUtil
{
    /// <summary>Assertions that only log a failure and let the program continue. Objects are compared by reference.</summary>
    public static class Assert
    {
        public static void Equal(object? obj, object? reference, string? message = null)
        {
            if (!ReferenceEquals(obj, reference))
                Fail(message, $"Assert (equal) failed, got {obj}, expected {reference}");
        }

        public static void NotEqual(object? obj, object? reference, string? message = null)
        {
            if (ReferenceEquals(obj, reference))
                Fail(message, $"Assert (not equal) failed, got {obj}");
        }

        private static void Fail(string? message, string failure) =>
            EngineLog.Error(message == null ? failure : $"{message} {failure}");
    }
}
