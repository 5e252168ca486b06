using Gloamcraft.Protocol;

namespace Gloamcraft.Framework;

public static class SimpleStatusUtil
{
    public static bool IsSuccess(this SimpleResponse response) => response.status.IsSuccess();

    public static bool IsSuccess(this SimpleStatus status) => status == SimpleStatus.Success;
}
